import ExpoModulesCore
import WebKit

public class NativeHelpersModule: Module {
  public func definition() -> ModuleDefinition {
    Name("NativeHelpers")

    AsyncFunction("clearWebData") { @MainActor () async throws in
      // The answers to `fetch` are never kept, but some libraries ask by other ways.
      URLCache.shared.removeAllCachedResponses()
      let all = WKWebsiteDataStore.allWebsiteDataTypes()
      await WKWebsiteDataStore.default().removeData(ofTypes: all, modifiedSince: .distantPast)
    }
  }
}

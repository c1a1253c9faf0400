import ExpoModulesCore
import WebKit

public class NativeHelpersModule: Module {
  public func definition() -> ModuleDefinition {
    Name("NativeHelpers")

    AsyncFunction("clearWebData") { @MainActor () async throws in
      // Clear the cached responses of native libraries. Responses to `fetch` aren't cached.
      URLCache.shared.removeAllCachedResponses()
      let all = WKWebsiteDataStore.allWebsiteDataTypes()
      await WKWebsiteDataStore.default().removeData(ofTypes: all, modifiedSince: .distantPast)
    }
  }
}

import ExpoModulesCore
import WebKit

public class NativeHelpersModule: Module {
  public func definition() -> ModuleDefinition {
    Name("NativeHelpers")

    AsyncFunction("clearWebData") { @MainActor () async throws in
      // Responses to `fetch` aren't cached, but those to requests of native libraries are.
      URLCache.shared.removeAllCachedResponses()
      let all = WKWebsiteDataStore.allWebsiteDataTypes()
      await WKWebsiteDataStore.default().removeData(ofTypes: all, modifiedSince: .distantPast)
    }
  }
}

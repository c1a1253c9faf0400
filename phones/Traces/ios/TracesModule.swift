import ExpoModulesCore
import WebKit

public class TracesModule: Module {
  public func definition() -> ModuleDefinition {
    Name("Traces")

    AsyncFunction("clear") { @MainActor () async throws in
      // The answers to `fetch` are never kept, but some libraries ask by other ways.
      URLCache.shared.removeAllCachedResponses()
      let all = WKWebsiteDataStore.allWebsiteDataTypes()
      await WKWebsiteDataStore.default().removeData(ofTypes: all, modifiedSince: .distantPast)
    }
  }
}

import ExpoModulesCore
import WebKit

public class PageDataModule: Module {
  public func definition() -> ModuleDefinition {
    Name("PageData")

    AsyncFunction("clear") { @MainActor () async throws in
      let all = WKWebsiteDataStore.allWebsiteDataTypes()
      await WKWebsiteDataStore.default().removeData(ofTypes: all, modifiedSince: .distantPast)
    }
  }
}

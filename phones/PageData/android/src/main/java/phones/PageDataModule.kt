package phones

import android.webkit.WebStorage
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class PageDataModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PageData")

    AsyncFunction("clear") { WebStorage.getInstance().deleteAllData() }.runOnQueue(Queues.MAIN)
  }
}

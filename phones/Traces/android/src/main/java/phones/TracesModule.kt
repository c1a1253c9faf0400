package phones

import android.webkit.WebStorage
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class TracesModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("Traces")

    AsyncFunction("clear") { WebStorage.getInstance().deleteAllData() }.runOnQueue(Queues.MAIN)
  }
}

import UIKit

/// Where the screen is wide, the system ends an app that shows a sheet without saying where it belongs. React Native
/// says so on tablets alone, and an unfolded phone is as wide.
extension UIViewController {
  static func placePopovers() {
    guard
      let shown = class_getInstanceMethod(self, #selector(UIViewController.present(_:animated:completion:))),
      let placed = class_getInstanceMethod(self, #selector(UIViewController.presentPlaced(_:animated:completion:)))
    else { return }
    method_exchangeImplementations(shown, placed)
  }

  @objc private dynamic func presentPlaced(
    _ sheet: UIViewController, animated: Bool, completion: (() -> Void)?
  ) {
    // The system drops a sheet that comes while another one closes. For an alert of a web page it then ends the app.
    // Others may have been taken back before they would be shown, and nothing would close them.
    if sheet is UIAlertController,
      let leaving = presentedViewController, leaving.isBeingDismissed, let end = leaving.transitionCoordinator {
      end.animate(alongsideTransition: nil) { _ in
        DispatchQueue.main.async { self.present(sheet, animated: animated, completion: completion) }
      }
      return
    }
    if traitCollection.horizontalSizeClass == .regular,
      let popover = sheet.popoverPresentationController,
      popover.sourceView == nil, popover.barButtonItem == nil, popover.sourceItem == nil {
      popover.sourceView = view
      popover.sourceRect = view.bounds
    }
    // This is the system's own now: the two have changed places.
    presentPlaced(sheet, animated: animated, completion: completion)
  }
}

import UIKit

/// Adds an anchor to popovers on unfolded phones, where React Native adds none and iOS would crash the app.
extension UIViewController {
  static func anchorPopovers() {
    guard
      let original = class_getInstanceMethod(self, #selector(UIViewController.present(_:animated:completion:))),
      let replacement = class_getInstanceMethod(
        self, #selector(UIViewController.presentAnchored(_:animated:completion:)))
    else { return }
    method_exchangeImplementations(original, replacement)
  }

  @objc private dynamic func presentAnchored(
    _ presented: UIViewController, animated: Bool, completion: (() -> Void)?
  ) {
    // iOS ignores `present` while a sheet is closing. Delay alerts, as an ignored alert of a web page crashes the app.
    // Don't delay modals: a modal that React Native closes before its delayed `present` would stay open forever.
    if presented is UIAlertController,
      let closing = presentedViewController, closing.isBeingDismissed,
      let transition = closing.transitionCoordinator {
      transition.animate(alongsideTransition: nil) { context in
        // If the user cancels the swipe that closes the sheet, the sheet stays open. Only the sheet can then present
        // the alert.
        let presenter = context.isCancelled ? closing : self
        DispatchQueue.main.async {
          presenter.present(presented, animated: animated, completion: completion)
        }
      }
      return
    }
    if traitCollection.horizontalSizeClass == .regular,
      let popover = presented.popoverPresentationController,
      popover.sourceView == nil, popover.barButtonItem == nil, popover.sourceItem == nil {
      popover.sourceView = view
      popover.sourceRect = view.bounds
    }
    // This calls the original `present`, because `anchorPopovers` has swapped the two methods.
    presentAnchored(presented, animated: animated, completion: completion)
  }
}

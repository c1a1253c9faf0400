import UIKit

/// Adds an anchor to popovers that have none. In a wide window, iOS crashes an app that presents a popover without an
/// anchor. React Native only sets an anchor on tablets, not on unfolded phones.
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
    // While a sheet is closing, iOS ignores `present`. Delay alerts until the sheet has closed, because iOS crashes the
    // app if a web page's alert is never shown. Don't delay modals: React Native may close a modal before its delayed
    // `present`, and the modal would then open and never close.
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

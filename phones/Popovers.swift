import UIKit

/// In a wide window, iOS crashes an app that presents a popover without an anchor. React Native only sets an anchor on
/// tablets, but unfolded phones are as wide.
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
    // Present alerts after the sheet has been dismissed: iOS ignores `present` until then, and crashes the app if a web
    // page's alert is never shown. Don't delay other sheets: React Native may already have closed them by then, and
    // nothing would dismiss them.
    if presented is UIAlertController,
      let closing = presentedViewController, closing.isBeingDismissed,
      let transition = closing.transitionCoordinator {
      transition.animate(alongsideTransition: nil) { context in
        // If the user cancels the swipe that dismisses the sheet, only the sheet can present the alert.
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
    // Calls the original `present`, as the two implementations are exchanged.
    presentAnchored(presented, animated: animated, completion: completion)
  }
}

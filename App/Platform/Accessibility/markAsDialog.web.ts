import { bringFocus } from './focus.web';

type DialogOptions = {
  role?: 'dialog' | 'alertdialog';
  /** Without it the dialog is called by its first words. */
  label?: string;
};

const firstWordsIn = (element: HTMLElement) =>
  document.createTreeWalker(element, NodeFilter.SHOW_TEXT).nextNode()?.textContent ?? '';

/** Tells a screen reader that this element has come to lie over everything else, and takes the keyboard there. */
export function markAsDialog(element: HTMLElement, { role = 'dialog', label }: DialogOptions = {}) {
  element.role = role;
  element.ariaModal = 'true';
  element.ariaLabel = label ?? firstWordsIn(element);
  element.tabIndex = -1;
  bringFocus(element);
}

import { focusAfterNextFrame } from './focus.web';

type DialogOptions = {
  role?: 'dialog' | 'alertdialog';
  /** The dialog's name for screen readers. Defaults to the first text in the dialog. */
  label?: string;
};

const getFirstText = (element: HTMLElement) =>
  document.createTreeWalker(element, NodeFilter.SHOW_TEXT).nextNode()?.textContent ?? '';

/** Gives the element the ARIA role of a modal dialog and moves the keyboard focus to it. */
export function markAsDialog(element: HTMLElement, { role = 'dialog', label }: DialogOptions = {}) {
  element.role = role;
  element.ariaModal = 'true';
  element.ariaLabel = label ?? getFirstText(element);
  element.tabIndex = -1;
  focusAfterNextFrame(element);
}

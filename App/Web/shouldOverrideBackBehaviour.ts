/**
 * Returns whether the back button goes back in the page before it closes the screen. By default, it does so only in
 * trusted pages. A page can override the default with `enableBackButton`.
 */
export const shouldOverrideBackBehaviour = (
  isDomainHandled = false,
  enableBackButton?: boolean,
): boolean => enableBackButton ?? isDomainHandled;

/**
 * Returns whether the back button goes back in the page before it closes the screen. This is the default for trusted
 * pages, and any page can change it.
 */
export const shouldOverrideBackBehaviour = (
  isDomainHandled = false,
  enableBackButton?: boolean,
): boolean => enableBackButton ?? isDomainHandled;

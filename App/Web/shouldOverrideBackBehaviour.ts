/**
 * Whether the back button goes back in the page before it closes the screen. Enabled by default on trusted pages. Any
 * page can change it.
 */
export const shouldOverrideBackBehaviour = (
  isDomainHandled = false,
  enableBackButton?: boolean,
): boolean => enableBackButton ?? isDomainHandled;

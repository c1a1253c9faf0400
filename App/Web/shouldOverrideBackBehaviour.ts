/** Whether the back button goes back in the page before it closes the screen. By default, only in trusted pages. */
export const shouldOverrideBackBehaviour = (
  isDomainHandled = false,
  enableBackButton?: boolean,
): boolean => enableBackButton ?? isDomainHandled;

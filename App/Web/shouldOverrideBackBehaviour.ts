/**
 * Whether "back" goes back in the page before it closes the screen. It does in the publisher's pages unless
 * they switch it off, and in others when they switch it on.
 */
export const shouldOverrideBackBehaviour = (
  isDomainHandled = false,
  enableBackButton?: boolean,
): boolean => enableBackButton ?? isDomainHandled;

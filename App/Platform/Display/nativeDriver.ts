/**
 * For `Animated`: phones run animations beside the app's own code. Lists would draw no further rows while
 * what the framework calls an interaction is under way.
 */
export const nativeDriver = { useNativeDriver: true, isInteraction: false };

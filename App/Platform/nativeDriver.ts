/** For `Animated`: phones run animations beside the app's own code. */
export const nativeDriver = { useNativeDriver: true };

/** Options for `Animated`: run animations outside the JavaScript thread, and let lists render rows meanwhile. */
export const nativeDriver = { useNativeDriver: true, isInteraction: false };

/*
 * Keeps `Animated` in JavaScript, as browsers have no native animation driver.
 */
import type * as phone from './nativeDriver';

export const nativeDriver = { useNativeDriver: false, isInteraction: false };

({ nativeDriver }) satisfies typeof phone;

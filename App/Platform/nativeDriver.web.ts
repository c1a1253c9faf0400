/*
 * Makes animations run in JavaScript, since browsers have no native driver.
 */
import type * as phone from './nativeDriver';

export const nativeDriver = { useNativeDriver: false };

({ nativeDriver }) satisfies typeof phone;

import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import type * as phone from './Portal';

/** Doesn't use React Native for Web's `Modal`: it focuses its first element, and scrolls when restoring the focus. */
export const Portal: typeof phone.Portal = ({ children }) =>
  createPortal(<View style={styles.layer}>{children}</View>, document.body);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 9999 } });

({ Portal }) satisfies typeof phone;

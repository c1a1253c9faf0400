import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import type * as phone from './Portal';

/** Replaces React Native for Web's `Modal`, which focuses its first element, and scrolls when it restores the focus. */
export const Portal: typeof phone.Portal = ({ children }) =>
  createPortal(<View style={styles.layer}>{children}</View>, document.body);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 9999 } });

({ Portal }) satisfies typeof phone;

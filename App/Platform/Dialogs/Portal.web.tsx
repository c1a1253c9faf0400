import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import type * as phone from './Portal';

/** Doesn't use React Native for Web's `Modal`, which moves the focus and can scroll the page. */
export const Portal: typeof phone.Portal = ({ children }) =>
  createPortal(<View style={styles.layer}>{children}</View>, document.body);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 9999 } });

({ Portal }) satisfies typeof phone;

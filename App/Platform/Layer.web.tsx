import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import type * as phone from './Layer';

/** The framework's modal would give the focus to its first element, and scroll when it gives it back. */
export const Layer: typeof phone.Layer = ({ children }) =>
  createPortal(<View style={styles.layer}>{children}</View>, document.body);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 9999 } });

({ Layer }) satisfies typeof phone;

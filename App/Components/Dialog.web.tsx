/*
 * Wraps the children in a view and, after rendering, hands that view's DOM element to
 * `markAsDialog`, again whenever the role, the label or `isOnTop` changes.
 */
import { useEffect, useRef } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { markAsDialog } from '@/Platform/Accessibility/markAsDialog.web';
import type * as phone from './Dialog';

export function Dialog({ role, label, isOnTop, children }: phone.DialogProps) {
  const ref = useRef<HostInstance>(null);
  useEffect(() => {
    if (!isOnTop) return;
    // In browsers, the ref of a view is its DOM element.
    markAsDialog(ref.current as unknown as HTMLElement, { role, label });
  }, [isOnTop, role, label]);
  return (
    <View ref={ref} style={styles.content}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });

// Type checking fails here if the exports no longer fit those of the phone version.
({ Dialog }) satisfies typeof phone;

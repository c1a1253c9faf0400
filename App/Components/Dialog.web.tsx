import { useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { beDialog } from '@/Platform/dialog.web';
import type * as phone from './Dialog';

export function Dialog({ role, label, isOnTop, onEscape, children }: phone.DialogProps) {
  const ref = useRef<HostInstance>(null);
  const escape = useEffectEvent(onEscape);
  useEffect(() => {
    if (!isOnTop) return;
    // Here a view is its element.
    const element = ref.current as unknown as HTMLElement;
    beDialog(element, { role, label });
    const listen = ({ key, isComposing }: KeyboardEvent) => {
      // Who writes Chinese takes back a syllable by it.
      if (key === 'Escape' && !isComposing) escape();
    };
    element.addEventListener('keydown', listen);
    return () => element.removeEventListener('keydown', listen);
  }, [isOnTop, role, label]);
  return (
    <View ref={ref} style={styles.content}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });

({ Dialog }) satisfies typeof phone;

import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import type * as phone from './Zoomable';
import type { ZoomViewProps } from './ZoomView';

const load = async () => ({ default: (await import('./ZoomView')).ZoomView });
const ZoomView = lazy(load);

/** The code that hears gestures is large, and most readers open no picture: it comes by itself. */
export const Zoomable = (props: ZoomViewProps) => (
  <Suspense fallback={<View style={styles.still}>{props.children}</View>}>
    <ZoomView {...props} />
  </Suspense>
);

export async function loadZoom() {
  await load();
}

const styles = StyleSheet.create({
  still: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});

({ Zoomable, loadZoom }) satisfies typeof phone;

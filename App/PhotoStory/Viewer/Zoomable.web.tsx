import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logError } from '@/Platform/log';
import type * as phone from './Zoomable';
import type { ZoomViewProps } from './ZoomView';

let loaded: ComponentType<ZoomViewProps> | undefined;

/** The code that hears gestures is large, and most readers open no picture: it comes by itself. */
export async function loadZoom() {
  loaded ??= (await import('./ZoomView')).ZoomView;
}

/** Until the code is there the picture is seen all the same. */
export function Zoomable(props: ZoomViewProps) {
  const [ZoomView, setZoomView] = useState(() => loaded);
  useEffect(() => {
    if (ZoomView) return;
    const draw = () => setZoomView(() => loaded);
    loadZoom().then(draw, (error) => logError('loading the code for gestures', error));
  }, [ZoomView]);
  return ZoomView ? <ZoomView {...props} /> : <View style={styles.still}>{props.children}</View>;
}

const styles = StyleSheet.create({
  still: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});

({ Zoomable, loadZoom }) satisfies typeof phone;

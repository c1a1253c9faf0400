import {
  cloneElement,
  type ReactElement,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { type HostInstance, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Spinner } from '../Loading/Spinner';
import type * as phone from './PullRefresh';
import { observePullGesture } from './pullGesture.web';

/** Until version 58, Expo passes the list as `children`, so `PullRefresh` has to render the list. */
type Props = phone.PullRefreshProps & { children?: ReactElement<ScrollViewProps> };

/** Replaces the native refresh control in browsers. Shows a spinner at the top of the list. */
export function PullRefresh({ children: list, ...props }: Props) {
  const indicator = <RefreshIndicator {...props} />;
  return list ? cloneElement(list, undefined, indicator, list.props.children) : indicator;
}

function RefreshIndicator({
  refreshing,
  onRefresh,
  progressViewOffset = 0,
}: phone.PullRefreshProps) {
  const indicator = useRef<HostInstance>(null);
  const [distance, setDistance] = useState(0);
  const refresh = useEffectEvent(onRefresh);
  useEffect(() => {
    // In browsers, the ref of a view is its DOM element.
    const list = (indicator.current as unknown as HTMLElement).parentElement;
    return list
      ? observePullGesture(list, { onPull: setDistance, onRefresh: () => refresh() })
      : undefined;
  }, []);
  const top =
    progressViewOffset +
    (refreshing ? REFRESHING_TOP : Math.min(distance, MAX_DISTANCE) / 2 - SIZE);
  return (
    <View ref={indicator} style={styles.edge}>
      {(refreshing || distance > 0) && (
        <View style={[styles.disc, { top }]}>
          <Spinner />
        </View>
      )}
    </View>
  );
}

const SIZE = 40;
const REFRESHING_TOP = 20;
const MAX_DISTANCE = 160;

const styles = StyleSheet.create({
  // React Native's types don't include "sticky".
  edge: { position: 'sticky' as 'relative', top: 0, zIndex: 1, height: 0, pointerEvents: 'none' },
  disc: {
    position: 'absolute',
    alignSelf: 'center',
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    backgroundColor: Colors.white,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
});

({ PullRefresh }) satisfies typeof phone;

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
import { onPull } from './pullGesture.web';

/** Before Expo 59 the list hands itself over as the only child. */
type Props = phone.PullRefreshProps & { children?: ReactElement<ScrollViewProps> };

/** The browser has no such thing: the list gets a sign that sticks to its upper edge. */
export function PullRefresh({ children: list, ...props }: Props) {
  const sign = <Sign {...props} />;
  return list ? cloneElement(list, undefined, sign, list.props.children) : sign;
}

function Sign({ refreshing, onRefresh, progressViewOffset = 0 }: phone.PullRefreshProps) {
  const sign = useRef<HostInstance>(null);
  const [distance, setDistance] = useState(0);
  const refresh = useEffectEvent(onRefresh);
  useEffect(() => {
    // Here a view is its element.
    const list = (sign.current as unknown as HTMLElement).parentElement;
    return list ? onPull(list, { pulled: setDistance, refresh: () => refresh() }) : undefined;
  }, []);
  const top = progressViewOffset + (refreshing ? REST : Math.min(distance, FARTHEST) / 2 - DISC);
  return (
    <View ref={sign} style={styles.edge}>
      {(refreshing || distance > 0) && (
        <View style={[styles.disc, { top }]}>
          <Spinner />
        </View>
      )}
    </View>
  );
}

const DISC = 40;
const REST = 20;
const FARTHEST = 160;

const styles = StyleSheet.create({
  // Phones don't know "sticky", and their types neither.
  edge: { position: 'sticky' as 'relative', top: 0, zIndex: 1, height: 0, pointerEvents: 'none' },
  disc: {
    position: 'absolute',
    alignSelf: 'center',
    width: DISC,
    height: DISC,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DISC / 2,
    backgroundColor: Colors.white,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
});

({ PullRefresh }) satisfies typeof phone;

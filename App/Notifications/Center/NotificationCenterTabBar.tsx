/*
 * Draws one button per tab label and reports presses to its parent. It keeps no selection of its
 * own: a press calls `goToPage`, and the highlight moves once the parent passes a new `activeTab`.
 * Presses on all tabs share one throttle.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { usePressThrottle } from '@/Components/usePressThrottle';
import { os } from '@/Platform/os';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { NotificationCenterConstants } from './NotificationCenterConstants';

type Props = {
  tabs: readonly string[];
  /**
   * A zero-based index into `tabs`.
   */
  activeTab: number;
  /**
   * These are matched against `tabs` by text, not by index, so both must use the same labels.
   */
  unseenTabLabels: readonly string[];
  goToPage: (tab: number) => void;
  trackTabClick?: (activeTab: number, nextTab: number) => void;
};

/** The tab bar of the notification center. Tabs with unseen notifications have a red dot. */
export function NotificationCenterTabBar(props: Props) {
  const { tabs, activeTab, unseenTabLabels, goToPage, trackTabClick } = props;
  // The hook is called once for the bar rather than per tab, so one 250 ms setting governs quick
  // presses on different tabs too.
  const throttlePress = usePressThrottle(NotificationCenterConstants.TRIGGER_RESTORE_TAB_CLICK_MS);
  return (
    <View role="tablist" style={styles.bar}>
      {tabs.map((label, tab) => {
        // The index decides, so only one tab is highlighted even if two have the same label.
        const isActive = tab === activeTab;
        const hasUnseen = unseenTabLabels.includes(label);
        return (
          <Button
            key={`tab ${String(tab)}`}
            label={label}
            accessibilityRole="tab"
            aria-selected={isActive}
            style={styles.tab}
            onPress={() =>
              throttlePress(() => {
                // A press on the tab that is already active is tracked as well, with the same
                // index for both arguments.
                trackTabClick?.(activeTab, tab);
                goToPage(tab);
              })
            }
          >
            <View style={[styles.box, isActive && styles.activeBox]}>
              <Text
                allowFontScaling={false}
                numberOfLines={1}
                style={isActive ? styles.activeLabel : styles.label}
              >
                {label}
              </Text>
              <Image
                source={hasUnseen ? Images.icoRedDotLarge : Images.icoRedDotTransparent}
                style={styles.dot}
              />
            </View>
          </Button>
        );
      })}
    </View>
  );
}

/**
 * Each box has a 2-point border at the top and bottom in the bar's own color. Activating a tab
 * only recolors the bottom one, so the label doesn't move. The transparent dot image likewise
 * reserves the space of the red one, and a label keeps its position when its dot appears or
 * disappears.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: Metrics.menuBarTabHeight, backgroundColor: Colors.grey700 },
  tab: { flex: 1, alignItems: 'center' },
  box: {
    flexDirection: 'row',
    maxWidth: '100%',
    height: Metrics.menuBarTabHeight,
    borderTopWidth: 2,
    borderTopColor: Colors.grey700,
    borderBottomWidth: 2,
    borderBottomColor: Colors.grey700,
  },
  activeBox: { borderBottomColor: Colors.blue500 },
  activeLabel: {
    ...CommonStyles.p1Heavy,
    flexShrink: 1,
    alignSelf: 'center',
    textAlign: 'center',
  },
  label: {
    ...CommonStyles.p1Light,
    flexShrink: 1,
    alignSelf: 'center',
    textAlign: 'center',
    opacity: os === 'android' ? 0.6 : 0.8,
  },
  dot: { width: Metrics.dot.small, height: Metrics.dot.small, marginTop: 8 },
});

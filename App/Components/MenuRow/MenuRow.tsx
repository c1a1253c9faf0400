/*
 * Draws one settings row: an optional icon, a label and a right end whose content depends on
 * `rightComponent`. `MenuRow` lays out the row and hands all its props on to `RightContent`, which
 * picks the arrow, text, switch or custom element. Only a row with `onPressRow` is wrapped in a
 * button, whose accessible name joins the visible texts. The switch is the one part with state: it
 * keeps its own value, so that a tap shows before the parent reacts, and takes over `switchValue`
 * when that prop changes.
 */
import { isValidElement, type ReactElement, type ReactNode, useState } from 'react';
import {
  Image,
  type ImageProps,
  type StyleProp,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { os } from '@/Platform/os';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedSwitch } from '@/Themes/ThemedSwitch';
import { Button } from '../Button';
import { testProps } from '../testProps';

/** What the row shows at its right end: an arrow, a label, a switch or a custom element. */
type RightPart =
  | { rightComponent?: 'none' | 'arrow' | ReactElement }
  | { rightComponent: 'arrowWithLabel'; rightLabel: string }
  | { rightComponent: 'label'; rightLabel: string; selectable?: boolean }
  | {
      rightComponent: 'switch';
      /**
       * Counts as false if it is left out.
       */
      switchValue?: boolean;
      onSwitchValueChange?: (isOn: boolean) => void;
    };

/**
 * The intersection with a union ties the extra props to `rightComponent`: `rightLabel` is required
 * for the two label variants, and `switchValue` is accepted only together with `switch`.
 */
export type MenuRowProps = RightPart & {
  /**
   * Also serves as the accessible name of the switch, and starts the name of a pressable row.
   */
  label: string;
  /** Only shown on Android, below the label. */
  subLabel?: string;
  /**
   * Without an icon, the texts get a left margin of 24, the same as the icon would have.
   */
  leftIcon?: ImageProps['source'];
  leftIconTint?: string;
  /**
   * Rendered before the regular right content, whichever variant that is.
   */
  rightExtraComponent?: ReactNode;
  /**
   * Switches the label to its disabled style and disables the switch of a `switch` row.
   */
  isDisabled?: boolean;
  /** Whether the row is the selected option of a list. */
  isSelected?: boolean;
  showRedDot?: boolean;
  /** Makes the whole row a button. */
  onPressRow?: () => void;
  isTopItem?: boolean;
  /**
   * Adds space below the row and drops the separator line.
   */
  isBottomItem?: boolean;
  overrideContainerStyle?: StyleProp<ViewStyle>;
  /**
   * Applied last, so it wins over the normal, disabled and no-icon label styles.
   */
  overrideLabelStyle?: StyleProp<TextStyle>;
  testID?: string;
};

/** A row of a settings screen. `MenuPage` renders a list of them. */
export function MenuRow(props: MenuRowProps) {
  const { label, leftIcon, isDisabled, isTopItem, isBottomItem, onPressRow, testID } = props;
  const style = useThemeStyle(styles);
  // Resolved once here, so that the taller minimum height, the second text and the accessible name
  // all ignore `subLabel` on other platforms.
  const subLabel = os === 'android' ? props.subLabel : undefined;
  const row = (
    <View style={[isTopItem && style.topItem, isBottomItem && style.bottomItem]}>
      <View
        style={[style.container, !!subLabel && style.withSubLabel, props.overrideContainerStyle]}
      >
        {leftIcon && <Image source={leftIcon} tintColor={props.leftIconTint} style={style.icon} />}
        <View style={style.text}>
          <Text
            allowFontScaling={false}
            style={[
              isDisabled ? style.labelDisabled : style.label,
              !leftIcon && style.withoutIcon,
              props.overrideLabelStyle,
            ]}
          >
            {label}
          </Text>
          {subLabel && (
            <Text style={[style.subLabel, !leftIcon && style.withoutIcon]}>{subLabel}</Text>
          )}
        </View>
        {props.showRedDot && <Image source={Images.icoRedDotLarge} style={style.redDot} />}
        <View style={[style.right, 'rightLabel' in props && style.rightWithLabel]}>
          {props.rightExtraComponent}
          <RightContent {...props} />
        </View>
      </View>
      {!isBottomItem && <View style={style.separator} />}
    </View>
  );
  if (!onPressRow) return row;
  // `in` narrows the union type, since only some variants have `rightLabel`. The filter below
  // drops undefined, false and empty parts, so no stray spaces appear: "版本", undefined and "1.0.0"
  // become "版本 1.0.0".
  const labels = [label, subLabel, 'rightLabel' in props && props.rightLabel];
  return (
    <Button
      aria-selected={props.isSelected}
      label={labels.filter(Boolean).join(' ')}
      onPress={onPressRow}
      testID={testID}
    >
      {row}
    </Button>
  );
}

/**
 * Takes the whole props object rather than single values, because narrowing on `rightComponent` is
 * what makes `rightLabel`, `selectable` and the switch props available in each case.
 */
function RightContent(props: MenuRowProps) {
  const style = useThemeStyle(styles);
  switch (props.rightComponent) {
    case 'arrow':
      return <Image source={Images.icoGo_new} style={style.arrow} />;
    case 'arrowWithLabel':
      return (
        <View style={style.arrowWithLabel}>
          <Text numberOfLines={1} style={style.rightLabel}>
            {props.rightLabel}
          </Text>
          <Image source={Images.icoGo_new} style={style.arrow} />
        </View>
      );
    // An empty label yields false, which React renders as nothing, so no empty text element with a
    // test id is left behind.
    case 'label':
      return (
        props.rightLabel !== '' && (
          <Text
            allowFontScaling={false}
            selectable={props.selectable}
            style={style.rightLabel}
            {...testProps(`menu-row-${props.rightLabel}-selectable`)}
          >
            {props.rightLabel}
          </Text>
        )
      );
    case 'switch':
      return <RowSwitch {...props} />;
    default:
      // Three inputs end up here: `none`, a missing `rightComponent` and a custom element. Only
      // the element passes the check; the other two render nothing.
      return isValidElement(props.rightComponent) ? props.rightComponent : null;
  }
}

/** A switch that changes as soon as the user taps it, even if the parent doesn't update `switchValue`. */
function RowSwitch({
  label,
  isDisabled,
  switchValue = false,
  onSwitchValueChange,
}: Pick<MenuRowProps, 'label' | 'isDisabled'> & Extract<RightPart, { rightComponent: 'switch' }>) {
  // The prop only seeds this state on the first render. Later changes of the prop arrive through
  // the comparison below.
  const [isOn, setIsOn] = useState(switchValue);
  const [lastSwitchValue, setLastSwitchValue] = useState(switchValue);
  // Compares with the previous prop, not with `isOn`; otherwise a tap would be reverted on the
  // next render while the parent still passes the old value. Setting state during rendering makes
  // React render again at once, before the outdated value is shown. Storing the new prop first
  // makes the condition false on that second pass, which ends the loop.
  if (switchValue !== lastSwitchValue) {
    setLastSwitchValue(switchValue);
    setIsOn(switchValue);
  }
  return (
    <ThemedSwitch
      label={label}
      value={isOn}
      disabled={isDisabled}
      onValueChange={(value) => {
        // Updates the switch before telling the parent, so the tap shows even if there is no
        // callback or the parent keeps its old value.
        setIsOn(value);
        onSwitchValueChange?.(value);
      }}
    />
  );
}

/**
 * Shared by `MenuRow` and `RightContent`, which each resolve it for the current theme.
 */
const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  topItem: { marginTop: 16 },
  bottomItem: { marginBottom: 16 },
  container: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    // The row grows if a long text wraps on a narrow phone.
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: Metrics.mediumSpace,
    backgroundColor: colors.background,
  },
  withSubLabel: { minHeight: 72 },
  text: { flexShrink: 1 },
  icon: {
    width: Metrics.smallIconDimen,
    height: Metrics.smallIconDimen,
    marginLeft: 24,
    marginRight: 12,
  },
  withoutIcon: { marginLeft: 24 },
  label: {
    ...getValue({ light: CommonStyles.h3, dark: CommonStyles.h3Invert }),
    marginRight: 24,
    fontSize: 16,
  },
  labelDisabled: { ...CommonStyles.display04CellPlaceHolder, marginRight: 10, fontSize: 16 },
  subLabel: { ...CommonStyles.display06CellTxtSecondary, textAlign: 'left', fontSize: 16 },
  redDot: { width: 12, height: 12 },
  right: {
    flexGrow: 1,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'center',
    paddingLeft: 15,
  },
  // Reserves part of the width for `rightLabel`, even if the label is long.
  rightWithLabel: { flex: 1, minWidth: '40%' },
  rightLabel: { ...CommonStyles.display06CellTxtSecondary, flexShrink: 1, fontSize: 16 },
  arrow: { width: 16, height: 16 },
  arrowWithLabel: {
    flex: 1,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'center',
  },
  separator: {
    height: 1,
    marginLeft: 24,
    marginRight: 12,
    backgroundColor: colors.menuRowDivider,
  },
}));

import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { ScrollView, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ToastContainer } from '../Toasts/ToastContainer';
import { MenuRow, type MenuRowProps } from './MenuRow';

/** Props of a `MenuRow`, or a custom element. */
type Row = ({ key: string } & MenuRowProps) | ReactElement;

export type MenuSection = {
  key: string;
  /** Shown in a bar above the rows. */
  title?: string;
  /** `false` leaves out a row. */
  rows: readonly (Row | false)[];
  hasBottomDivider?: boolean;
};

type Props = {
  /** Sections without rows are hidden. */
  sections: readonly MenuSection[];
  /** Shown above the sections. It scrolls with them. */
  header?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A page of rows, such as a settings screen. */
export function MenuPage({ sections, header, style: customStyle }: Props) {
  const style = useThemeStyle(styles);
  return (
    <View style={[style.page, customStyle]}>
      <ScrollView contentContainerStyle={style.content}>
        {header}
        {sections.map(({ key, ...section }) => (
          <Section key={key} {...section} />
        ))}
      </ScrollView>
      <ToastContainer />
    </View>
  );
}

function Section({ title, rows, hasBottomDivider }: Omit<MenuSection, 'key'>) {
  const style = useThemeStyle(styles);
  const shown = rows.filter((row) => row !== false);
  if (!shown.length) return null;
  return (
    <View>
      {title && (
        <View style={style.bar}>
          <Text allowFontScaling={false} role="heading" style={style.title}>
            {title}
          </Text>
        </View>
      )}
      {shown.map((row, index) => {
        if (isValidElement(row)) return row;
        const { key, ...props } = row;
        return (
          <MenuRow
            key={key}
            isTopItem={!!title && index === 0}
            isBottomItem={!!title && index === shown.length - 1}
            {...props}
          />
        );
      })}
      {hasBottomDivider && (
        <View style={style.bottomDivider}>
          <View style={style.divider} />
        </View>
      )}
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  page: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    paddingTop: Metrics.listMarginTop,
    backgroundColor: colors.background,
  },
  // Leaves space for toasts below the last row.
  content: { paddingBottom: Metrics.toastHeight },
  bar: {
    height: 33,
    justifyContent: 'center',
    paddingHorizontal: Metrics.largeSpace,
    backgroundColor: colors.foreground,
  },
  title: { ...style.p1, fontSize: 15, textAlign: 'left', color: colors.primaryText },
  // Covers the separator of the last row. Needs a background, because the divider is translucent in dark mode.
  bottomDivider: { marginTop: -1, backgroundColor: colors.background },
  divider: style.divider,
}));

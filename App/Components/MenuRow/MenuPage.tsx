import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { ScrollView, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ToastContainer } from '../Toasts/ToastContainer';
import { MenuRow, type MenuRowProps } from './MenuRow';

/** What `MenuRow` draws, or an element of the caller's own. */
type Row = ({ key: string } & MenuRowProps) | ReactElement;

export type MenuSection = {
  key: string;
  /** Stands in a bar above the rows, which keep away from it. */
  title?: string;
  /** `false` in place of a row that is not there now. */
  rows: readonly (Row | false)[];
  /** Ends with a line. */
  hasBottomDivider?: boolean;
};

type Props = {
  /** Those without rows are not drawn. */
  sections: readonly MenuSection[];
  /** Scrolls with the rows. */
  header?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A screen of rows, as in settings: a table says which. */
export function MenuPage({ sections, header, style: own }: Props) {
  const style = useThemeStyle(styles);
  return (
    <View style={[style.page, own]}>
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
      {shown.map((row, at) => {
        if (isValidElement(row)) return row;
        const { key, ...props } = row;
        return (
          <MenuRow
            key={key}
            isTopItem={!!title && at === 0}
            isBottomItem={!!title && at === shown.length - 1}
            {...props}
          />
        );
      })}
      {hasBottomDivider && (
        <View style={style.end}>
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
  // A toast hides no row.
  content: { paddingBottom: Metrics.toastHeight },
  bar: {
    height: 33,
    justifyContent: 'center',
    paddingHorizontal: Metrics.largeSpace,
    backgroundColor: colors.foreground,
  },
  title: { ...style.p1, fontSize: 15, textAlign: 'left', color: colors.primaryText },
  // Hides the line of the last row, also in the dark, where the divider lets through what lies below it.
  end: { marginTop: -1, backgroundColor: colors.background },
  divider: style.divider,
}));

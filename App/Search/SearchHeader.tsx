/*
 * Places the search field and a cancel button in one row at the top of the screen. It keeps no
 * state of its own: the term and the callbacks pass through to `SearchInputBar`, while cancel goes
 * back.
 */
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { os } from '@/Platform/os';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { SearchInputBar } from './SearchInputBar';

/**
 * Spread onto `SearchInputBar` as a whole, so these names have to match the props there.
 */
type Props = {
  searchTerm: string;
  onSearch: (term: string) => void;
  onClearSearchTerm: () => void;
};

export function SearchHeader(search: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { back } = useNavigation();
  // Ties the cancel button to the screen that this header is on.
  const { key } = useScreen();
  return (
    <View style={style.header}>
      <View style={style.row}>
        <SearchInputBar {...search} />
        <Button label={t('cancel')} style={style.cancel} onPress={() => back(key)}>
          <Text allowFontScaling={false} style={style.cancelText}>
            {t('cancel')}
          </Text>
        </Button>
      </View>
    </View>
  );
}

/**
 * The inset is padding on the outer view, so the row below keeps its full `searchHeaderBarHeight`.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  header: {
    paddingTop: Metrics.statusBarHeight + Metrics.topSafeAreaPadding,
    backgroundColor: colors.background,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: Metrics.searchHeaderBarHeight,
    paddingLeft: os === 'ios' ? 12 : 0,
    paddingRight: 12,
    backgroundColor: colors.foreground,
  },
  cancel: { height: 48, justifyContent: 'center' },
  cancelText: { ...style.p2, ...style.link },
}));

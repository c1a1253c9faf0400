import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { UpperShadow } from '@/Components/Header/Shadows';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { SearchHeader } from './SearchHeader';
import { SearchInitialView } from './SearchInitialView';
import { SearchActions } from './SearchRedux';
import { SearchResults } from './SearchResults';
import { useSearchTracking } from './SearchTracking';

/** Finds articles by a term that the reader types, taps or brings along in a link. */
export function SearchScreen() {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();
  const tracking = useSearchTracking();
  const { params } = useScreen<'Search'>();
  /** Empty until there is one. */
  const [searchTerm, setSearchTerm] = useState(() => termOf(params?.keywords));

  const search = (term: string) => {
    Keyboard.dismiss();
    setSearchTerm(term);
    tracking.search(term);
    dispatch(SearchActions.request(term));
  };

  const open = useEffectEvent(() => {
    tracking.open();
    if (searchTerm) search(searchTerm);
  });
  useEffect(() => open(), []);

  // Another search screen, which a link has opened over this one, leaves its own results behind.
  const isSeen = useIsScreenSeen();
  const comeBack = useEffectEvent(() => {
    const { relevance } = getState().search;
    if (searchTerm && relevance.searchTerm !== searchTerm) {
      dispatch(SearchActions.request(searchTerm));
    }
  });
  useEffect(() => {
    if (isSeen) comeBack();
  }, [isSeen]);

  return (
    <View style={style.screen}>
      <SearchHeader
        searchTerm={searchTerm}
        onSearch={search}
        onClearSearchTerm={() => setSearchTerm('')}
      />
      <UpperShadow containerStyle={style.body}>
        {searchTerm ? (
          <SearchResults searchTerm={searchTerm} />
        ) : (
          <SearchInitialView onPressLabel={search} />
        )}
        <ToastContainer />
      </UpperShadow>
    </View>
  );
}

/** Links may carry it with the escapes of a whole address; broken ones are searched for as they stand. */
function termOf(keywords = ''): string {
  try {
    return decodeURI(keywords);
  } catch {
    return keywords;
  }
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  // Android draws its buttons over the screen.
  body: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
}));

import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { UpperShadow } from '@/Components/Header/Shadows';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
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

/** Searches for a term that the user types or taps, or that a link contains. */
export function SearchScreen() {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();
  const tracking = useSearchTracking();
  const { params } = useScreen<'Search'>();
  /** An empty term means that nothing was searched for yet. */
  const [query, setQuery] = useState(() => ({
    term: decodeTerm(params?.keywords),
    isFromUser: false,
  }));

  const request = (next = query) => void dispatch(SearchActions.request(next.term, next));
  const startSearch = (next: typeof query) => {
    Keyboard.dismiss();
    setQuery(next);
    tracking.search(next.term);
    request(next);
  };
  const search = (term: string) => startSearch({ term, isFromUser: true });

  const open = useEffectEvent(() => {
    tracking.open();
    if (query.term) startSearch(query);
  });
  useEffect(() => open(), []);

  // Search again if another search screen, opened by a link over this one, has replaced the results.
  const isFocused = useIsScreenFocused();
  const restoreResults = useEffectEvent(() => {
    const { relevance } = getState().search;
    if (query.term && relevance.searchTerm !== query.term) request();
  });
  useEffect(() => {
    if (isFocused) restoreResults();
  }, [isFocused]);

  return (
    <View style={style.screen}>
      <SearchHeader
        searchTerm={query.term}
        onSearch={search}
        onClearSearchTerm={() => setQuery({ ...query, term: '' })}
      />
      <UpperShadow containerStyle={style.body}>
        {query.term ? (
          <SearchResults
            searchTerm={query.term}
            request={request}
            onRetry={() => startSearch(query)}
          />
        ) : (
          <SearchInitialView onPressLabel={search} />
        )}
        <ToastContainer />
      </UpperShadow>
    </View>
  );
}

/**
 * Decodes the term of a link, which may be encoded with `encodeURI`. Returns terms with invalid escapes
 * unchanged.
 */
function decodeTerm(keywords = ''): string {
  try {
    return decodeURI(keywords);
  } catch {
    return keywords;
  }
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  // Otherwise Android's navigation bar would cover the end of the results.
  body: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
}));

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

/** The search screen. The search term comes from the user or from a link. */
export function SearchScreen() {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();
  const tracking = useSearchTracking();
  const { params } = useScreen<'Search'>();
  /** The current search. `term` is empty before the first search. */
  const [query, setQuery] = useState(() => ({
    term: decodeSearchTerm(params?.keywords),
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

  // Search again when the user returns to this screen, if another search screen has replaced the results.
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

/** Decodes the search term of a link. Returns the term unchanged if its URL encoding is invalid. */
function decodeSearchTerm(keywords = ''): string {
  try {
    return decodeURI(keywords);
  } catch {
    return keywords;
  }
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  // Keeps the last result above Android's navigation bar.
  body: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
}));

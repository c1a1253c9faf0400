import { useState } from 'react';
import { Text } from 'react-native';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { ArticleListSkeleton } from '@/Components/Skeletons/Skeletons';
import { useTranslate } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { SearchResultList } from './SearchResultList';

type Props = {
  searchTerm: string;
  /** Sends the search request again. */
  request: () => void;
  /** Called when the user taps the retry button. */
  onRetry: () => void;
};

/** Shows the results of a search, or a message while there are no results. */
export function SearchResults({ searchTerm, request, onRetry }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const found = useSelector(({ search }) => search.relevance);
  // Ignore results that are in the store when this component mounts. They belong to an earlier search.
  const [previousResults] = useState(found);
  const isOutdated = found === previousResults || found.searchTerm !== searchTerm;
  if (found.results.length && !isOutdated) return <SearchResultList {...found} />;
  const isLoading = isOutdated || found.searching;
  if (!isLoading && found.error === null) {
    return <Text style={style.empty}>{t('noSearchResult')}</Text>;
  }
  return (
    <LoadingOrError
      problem={isLoading ? null : found.error}
      reason="networkIssue"
      onAutoRetry={request}
      onRetry={onRetry}
    >
      <ArticleListSkeleton itemNumber={8} />
    </LoadingOrError>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  empty: {
    ...style.h3,
    marginTop: 20,
    paddingHorizontal: Metrics.spaceHorizontal,
    paddingVertical: Metrics.spaceVertical,
    textAlign: 'center',
  },
}));

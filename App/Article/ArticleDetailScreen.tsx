import { useEffect } from 'react';
import { ScrollView, Text } from 'react-native';
import { useHeader } from '@/Components/Header/useHeader';
import { getPictureUrl } from '@/Components/Pictures/MediaHelpers';
import { RemoteImage } from '@/Components/Pictures/RemoteImage';
import { getArticlesFromState } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ArticleActions } from './ArticleRedux';

/** An article: what the list knows of it at once, the rest when it has come. */
export function ArticleDetailScreen() {
  const { params } = useScreen<'ArticleDetail'>();
  const articleId = String(params?.articleId ?? '');
  const listParams = params?.listParams;
  const dispatch = useDispatch();
  const style = useThemeStyle(styles);
  const detail = useSelector(({ article }) => article.data.get(articleId)?.detail);
  const listed = useSelector(
    (state) =>
      listParams &&
      getArticlesFromState(state, listParams).find((one) => one.articleId === articleId),
  );
  useEffect(() => {
    if (articleId) dispatch(ArticleActions.articleRequest(articleId));
  }, [articleId, dispatch]);

  const article = detail ?? listed;
  useHeader({ title: article?.mainCategory });
  return (
    <ScrollView style={style.screen}>
      <RemoteImage
        source={{ uri: getPictureUrl(article?.mainImage, 'large') }}
        defaultSource={Images.thumbPlaceHolder_l}
        style={style.picture}
      />
      <Text style={style.title}>{article?.title}</Text>
    </ScrollView>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  picture: {
    width: Metrics.screenWidth,
    height: Metrics.ratioHeight16To9,
    backgroundColor: colors.skeletonColor,
  },
  title: { ...style.h1, margin: 15 },
}));

import { useScreen } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { NewsList } from './NewsList';
import { ListType } from './vocabulary';

/** The news of one category, outside the Home tab. */
export function ActivityScreen() {
  const { key, params } = useScreen<'ActivityScreen'>();
  const isSeen = useSelector(({ navigation }) => navigation.currentRouteKey === key);
  const { categoryId, name } = params ?? {};
  if (!categoryId) return null;
  return (
    <NewsList
      listType={ListType.CATEGORY_ARTICLE}
      categoryId={String(categoryId)}
      categoryName={name}
      isActive={isSeen}
      layout="plain"
      style={{ flex: 1 }}
    />
  );
}

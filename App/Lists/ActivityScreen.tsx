import { UpperShadow } from '@/Components/Header/Shadows';
import { useScreen } from '@/Navigation/useNavigation';
import { ListType } from '@/News';
import { ListScreen } from './ListScreen';

/** A screen with the articles of one category. Its analytics events contain no channel name. */
export function ActivityScreen() {
  const { params } = useScreen<'ActivityScreen'>();
  if (!params?.categoryId) return null;
  return (
    <UpperShadow containerStyle={fill}>
      <ListScreen
        listType={ListType.CATEGORY_ARTICLE}
        categoryId={String(params.categoryId)}
        layout="plain"
      />
    </UpperShadow>
  );
}

const fill = { flex: 1 };

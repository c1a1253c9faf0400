import { UpperShadow } from '@/Components/Header/Shadows';
import { useScreen } from '@/Navigation/useNavigation';
import { ListType } from '@/News';
import { ListScreen } from './ListScreen';

/** The news of one category, outside the Home tab. Its reports name no channel. */
export function ActivityScreen() {
  const { params } = useScreen<'ActivityScreen'>();
  if (!params?.categoryId) return null;
  return (
    <UpperShadow containerStyle={whole}>
      <ListScreen
        listType={ListType.CATEGORY_ARTICLE}
        categoryId={String(params.categoryId)}
        layout="plain"
      />
    </UpperShadow>
  );
}

const whole = { flex: 1 };

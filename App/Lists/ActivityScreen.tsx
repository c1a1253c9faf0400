import { StyleSheet } from 'react-native';
import { UpperShadow } from '@/Components/Header/Shadows';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { ListType } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import { NewsList } from './NewsList';

/** The news of one category, outside the Home tab. Its reports name no channel. */
export function ActivityScreen() {
  const { params } = useScreen<'ActivityScreen'>();
  const isSeen = useIsScreenSeen();
  if (!params?.categoryId) return null;
  return (
    <UpperShadow containerStyle={styles.aboveSystemBar}>
      <NewsList
        listType={ListType.CATEGORY_ARTICLE}
        categoryId={String(params.categoryId)}
        isActive={isSeen}
        layout="plain"
        style={styles.list}
      />
      <ToastContainer />
    </UpperShadow>
  );
}

const styles = StyleSheet.create({
  // Android draws its buttons over the screen; a toast would lie behind them.
  aboveSystemBar: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
  list: { flex: 1 },
});

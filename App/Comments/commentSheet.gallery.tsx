/*
 * Loads the comments of a sample article into the app's store when the page appears, and opens the
 * comment sheet at the press of a button. The sheet gets no props here: the button dispatches the
 * article and the key of the current screen, and `CommentSheet` is rendered beside it.
 */
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useSelector, useStore } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CommentActions } from './CommentRedux';
import { CommentSheet } from './CommentSheet';
import { CommentSheetActions } from './CommentSheetRedux';

const article = {
  articleId: '1001',
  title: '沙滩上的一个早晨',
  mainCategory: '生活',
  commentUrl: 'https://vornix.localhost/article/1001',
};

/** The comment sheet, until photo stories open it. */
export function CommentSheetPage() {
  const style = useThemeStyle(styles);
  const { dispatch } = useStore();
  const screenKey = useSelector(({ navigation }) => navigation.currentRouteKey ?? '');
  // `void` makes the effect return undefined, because React would take another return value for a
  // cleanup function.
  useEffect(() => void dispatch(CommentActions.commentListRequest(article, true)), [dispatch]);
  const open = () => dispatch(CommentSheetActions.openComment(article, screenKey));
  return (
    <View style={style.page}>
      <Button label="Comments" onPress={open}>
        <Text style={style.label}>Comments</Text>
      </Button>
      <CommentSheet />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ style, colors }) => ({
  page: { flex: 1, justifyContent: 'center', alignItems: 'center' },
  label: { ...style.p1, color: colors.highlight },
}));

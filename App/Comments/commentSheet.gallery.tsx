import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useDispatch, useSelector } from '@/Store/hooks';
import { CommentSheet } from './CommentSheet';
import { CommentSheetActions } from './CommentSheetRedux';

const article = {
  articleId: '1001',
  title: '沙滩上的一个早晨',
  mainCategory: '生活',
  commentUrl: 'https://vornix.localhost/article/1001',
};

/** The comment sheet over a page of its own, until photo stories open it. */
export function CommentSheetPage() {
  const dispatch = useDispatch();
  const screenKey = useSelector(({ navigation }) => navigation.currentRouteKey);
  return (
    <View style={{ flex: 1 }}>
      <Button
        label="open"
        onPress={() => dispatch(CommentSheetActions.openComment(article, screenKey))}
      >
        <Text>Open</Text>
      </Button>
      <CommentSheet />
    </View>
  );
}

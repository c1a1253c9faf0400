import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { useSelector, useStore } from '@/Store/hooks';
import { type ArticleDetailAction, isTyping, type Typing } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { UnsentActions } from './UnsentRedux';
import { fieldOf, joined, waitingBelow, writerOf } from './unsentWords';

type Field = {
  text: string;
  /** What the text is for, also while nobody writes. */
  aim?: Typing;
  /** What it was when it came in. Unchanged, it is still that. */
  begun?: Typing;
  writer: string;
  isBeingSent: boolean;
};

const emptyOf = (writer: string): Field => ({ text: '', writer, isBeingSent: false });

/**
 * The words in the field of a comment bar. They follow what the bar is doing:
 *
 * 1. They are what he wrote them for. When he begins something else they go along; unchanged, they are again what
 *    they were as soon as he leaves them.
 * 2. An empty field gives back what waits for him there.
 * 3. What he sends is out of his hands until it comes back. The reason of a report also leaves the field when he turns
 *    away: the next press begins a comment.
 */
export function useField(
  screenKey: string,
  articleId: string | undefined,
  action: ArticleDetailAction,
) {
  const { dispatch, getState } = useStore();
  const writer = useSelector(writerOf);
  const [field, setField] = useState(() => emptyOf(writer));

  const leave = ({ text, aim, begun, writer, isBeingSent }: Field, is?: 'inField') => {
    // The same article may be open below this one, with words in its field.
    if (!articleId || !aim || isBeingSent || (!text && !begun)) return;
    const words = begun?.text === text ? begun : { ...aim, text };
    dispatch(UnsentActions.wordsLeft(fieldOf(getState(), writer, articleId), words, is));
    return words;
  };

  const takeUp = (held: Field, aim: Typing): Field => {
    const { text } = held;
    if (aim.text !== undefined) return { ...held, text: joined(text, aim.text), aim, begun: aim };
    const words = text ? leave(held) : articleId && waitingBelow(getState(), articleId, aim);
    if (!words) return { ...held, aim };
    dispatch(UnsentActions.wordsBack(words, 'inField'));
    if (!text) {
      const found = aim.type === 'comment' ? words : { ...aim, text: words.text };
      dispatch(ArticleDetailActions.setArticleDetailAction(screenKey, found));
    }
    return { ...held, aim, begun: words };
  };

  const follow = useEffectEvent(() => {
    const isBeingSent = action.type.startsWith('pending');
    const isAnothers = field.writer !== writer;
    if (isAnothers) leave(field);
    const isBack = isTyping(action) && action.text !== undefined;
    const isGone = field.isBeingSent && !isBeingSent && !isBack;
    let held = isAnothers || isGone ? emptyOf(writer) : field;
    if (isTyping(action)) return setField({ ...takeUp(held, action), isBeingSent });
    if (action.type === 'idle' && held.aim && (!held.text || held.aim.type === 'report')) {
      leave(held);
      held = emptyOf(writer);
    }
    setField(held.isBeingSent === isBeingSent ? held : { ...held, isBeingSent });
  });
  // Before the next letter: on a slow device it would find the field of before.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step of his is followed
  useLayoutEffect(() => follow(), [action, writer]);
  const end = useEffectEvent(() => void leave(field));
  useLayoutEffect(() => () => end(), []);
  /** The phone may end the app then. What is kept counts as begun: once he empties the field, it goes, too. */
  const rest = useEffectEvent(() => {
    const begun = leave(field, 'inField');
    if (begun) setField((held) => ({ ...held, begun }));
  });
  useEffect(() => onAppStateChange((state) => state !== 'active' && rest()), []);

  const arrived = useSelector(
    ({ comments }) => articleId && comments.articleComments.get(articleId)?.arrived,
  );
  useLayoutEffect(() => {
    // Unless he has changed them.
    if (arrived) setField((held) => (held.text === arrived.content ? { ...held, text: '' } : held));
  }, [arrived]);

  return {
    text: field.text,
    aim: field.aim,
    onChangeText: (text: string) => setField((held) => ({ ...held, text })),
  };
}

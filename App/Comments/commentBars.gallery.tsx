import { type ReactNode, useEffect, useState } from 'react';
import { t } from '@/I18n/translator';
import { CommentInput, type InputPhase } from './CommentInput';

const nothing = () => undefined;

const LONG =
  '在海边住了三十年，第一次看到这么多人一起把沙滩收拾干净。希望明年还有，也希望大家平时就少扔一点。孩子们捡得最认真，还把瓶盖按颜色分好了，说要做成一幅画挂在学校里，让以后来的人都看得到。';

function Played({ failing = false }: { failing?: boolean }) {
  const [phase, setPhase] = useState<InputPhase>('idle');
  const send = () => {
    setPhase('pending');
    setTimeout(() => {
      setPhase(failing ? 'typing' : 'success');
    }, 1000);
  };
  useEffect(() => {
    if (phase === 'success') setPhase('idle');
  }, [phase]);
  return (
    <CommentInput
      phase={phase}
      placeholder={t('commentInputPlaceholder')}
      sendLabel={t('send')}
      onPress={() => setPhase('typing')}
      onPressSendButton={send}
      onEndEditing={() => setPhase('idle')}
    />
  );
}

/** The bars in which readers write. */
export const commentBars: Record<string, ReactNode> = {
  'write and send; it takes a second': <Played />,
  'the service refuses': <Played failing />,
  'a long text is waiting': (
    <CommentInput
      phase="idle"
      draft={LONG}
      placeholder={t('commentInputPlaceholder')}
      sendLabel={t('send')}
      onPressSendButton={nothing}
      onEndEditing={nothing}
    />
  ),
};

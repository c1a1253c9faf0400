import type { ReactNode } from 'react';
import { Text } from 'react-native';
import type { Dispatch } from 'redux';
import { navigateByName } from '@/Navigation/actions';
import { openURL } from '@/Platform/Linking/links';
import type { Action } from '@/Store/action';
import { useTheme } from '@/Themes/ThemeContext';

/** Used by texts that are drawn where nothing can be dispatched. */
let lastDispatch: Dispatch<Action> | undefined;

/**
 * Draws a text with the app's own markup, as the text tables and the remote configuration hold it:
 *
 *   <Text style={style.p2}>{formattedTextViewParser(t('bindPhoneReminder'), dispatch)}</Text>
 *
 * `<fm-clr:#ff3824>…</fm-clr>` colours its content, `<fm-nav:Route>…</fm-nav>` opens a screen and
 * `<fm-lnk:address>…</fm-lnk>` a page outside the app. From markup that is not well formed on, the
 * text shows as it is written.
 */
export function formattedTextViewParser(text: string, dispatch?: Dispatch<Action>) {
  lastDispatch = dispatch ?? lastDispatch;
  // Drawn anew when it changes: a browser that translates the page has put its own in place of the pieces.
  return <Text key={text}>{draw(text, lastDispatch)}</Text>;
}

function draw(text: string, dispatch?: Dispatch<Action>): ReactNode {
  const at = text.indexOf('<fm-');
  if (at > 0) {
    return (
      <>
        {text.slice(0, at)}
        {draw(text.slice(at), dispatch)}
      </>
    );
  }
  const [run, kind, value = '', content] =
    /^<fm-(clr(?=:#[\da-fA-F]{6}>)|nav|lnk):([^>]*)>(.*?)<\/fm-\1>/s.exec(text) ?? [];
  if (run === undefined) return text;
  return (
    <>
      {kind === 'clr' && <Text style={{ color: value }}>{content}</Text>}
      {kind === 'lnk' && (
        <Text role="link" onPress={() => void openURL(value)}>
          {content}
        </Text>
      )}
      {kind === 'nav' &&
        (dispatch ? (
          <ScreenLink onPress={() => dispatch(navigateByName(value))}>{content}</ScreenLink>
        ) : (
          content
        ))}
      {draw(text.slice(run.length), dispatch)}
    </>
  );
}

function ScreenLink({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  const { link } = useTheme().theme.colors;
  return (
    <Text role="link" style={{ color: link }} onPress={onPress}>
      {children}
    </Text>
  );
}

/** Servers write a line break as a backslash and an "n". */
export const parseStringWithNewLines = (text?: string | null) =>
  (text ?? '').replaceAll('\\n', '\n');

export const containsSpaceEnds = (text: string) => text.trim() !== text;

/** How long a text is where a Chinese character counts twice. */
export const stringBytes = (text: string) => text.length + (text.match(/[^ -~]/g)?.length ?? 0);

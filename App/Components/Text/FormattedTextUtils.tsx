import type { ReactNode } from 'react';
import { Text } from 'react-native';
import type { Dispatch } from 'redux';
import { navigateByName } from '@/Navigation/actions';
import { openURL } from '@/Platform/Linking/links';
import type { Action } from '@/Store/action';
import { useTheme } from '@/Themes/ThemeContext';

/** The last `dispatch` that a caller passed to `formattedTextViewParser`. Calls without a `dispatch` use this one. */
let lastDispatch: Dispatch<Action> | undefined;

/**
 * Renders a text with the app's own markup, which translations and the remote config use:
 *
 *   <Text style={style.p2}>{formattedTextViewParser(t('bindPhoneReminder'), dispatch)}</Text>
 *
 * - `<fm-clr:#ff3824>…</fm-clr>` colors its content.
 * - `<fm-nav:Route>…</fm-nav>` opens a screen.
 * - `<fm-lnk:url>…</fm-lnk>` opens a web page outside the app.
 * - Invalid markup and everything after it is shown as plain text.
 */
export function formattedTextViewParser(markup: string, dispatch?: Dispatch<Action>) {
  lastDispatch = dispatch ?? lastDispatch;
  // Remount the text when its content changes, because React can't update a text that the browser has translated.
  return <Text key={markup}>{renderMarkup(markup, lastDispatch)}</Text>;
}

function renderMarkup(markup: string, dispatch?: Dispatch<Action>): ReactNode {
  const start = markup.indexOf('<fm-');
  if (start > 0) {
    return (
      <>
        {markup.slice(0, start)}
        {renderMarkup(markup.slice(start), dispatch)}
      </>
    );
  }
  const [match, kind, value = '', content] =
    /^<fm-(clr(?=:#[\da-fA-F]{6}>)|nav|lnk):([^>]*)>(.*?)<\/fm-\1>/s.exec(markup) ?? [];
  if (match === undefined) return markup;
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
      {renderMarkup(markup.slice(match.length), dispatch)}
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

/** Converts each backslash followed by an "n" to a line break. The server sends line breaks in this form. */
export const parseStringWithNewLines = (escapedText?: string | null) =>
  (escapedText ?? '').replaceAll('\\n', '\n');

export const containsSpaceEnds = (text: string) => text.trim() !== text;

/** Returns the length of a text. Non-ASCII characters count twice. */
export const stringBytes = (text: string) => text.length + (text.match(/[^ -~]/g)?.length ?? 0);

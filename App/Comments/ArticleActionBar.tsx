import { ThemeContext, useTheme } from '@/Themes/ThemeContext';
import { appearanceThemes } from '@/Themes/themes';
import { ActionButtons, type ActionButtonsProps } from './ActionButtons';
import { ArticleInput, type ArticleInputProps } from './ArticleInput';

type Props = ArticleInputProps & {
  /** Dark in every theme, for bars below photos. */
  isDark?: boolean;
} & (
    | ({ isInModel?: false } & ActionButtonsProps)
    /** The comment sheet has no action buttons. */
    | { isInModel: true }
  );

/** The comment bar of photo stories and of the comment sheet. */
export function ArticleActionBar(props: Props) {
  const { theme } = useTheme();
  const { isDark, isInModel = false } = props;
  return (
    <ThemeContext value={isDark ? appearanceThemes.dark : theme}>
      <ArticleInput
        {...props}
        keepFocusWithoutKeyboard={isInModel}
        actions={
          !props.isInModel && (
            <ThemeContext value={theme}>
              <ActionButtons {...props} />
            </ThemeContext>
          )
        }
      />
    </ThemeContext>
  );
}

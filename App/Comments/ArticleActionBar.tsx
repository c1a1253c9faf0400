import { ThemeContext, useTheme } from '@/Themes/ThemeContext';
import { appearanceThemes } from '@/Themes/themes';
import { ActionButtons, type ActionButtonsProps } from './ActionButtons';
import { ArticleInput, type ArticleInputProps } from './ArticleInput';

type Props = ArticleInputProps & {
  /** If true, the bar is dark in every theme. Used by screens that show photos. */
  isDark?: boolean;
} & (
    | ({ isInModel?: false } & ActionButtonsProps)
    /** The bar is in the comment sheet, so it has no action buttons. */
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

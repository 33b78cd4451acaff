import type { ComponentType } from 'react';
import { type Translate, useTranslationContext } from '../i18n/TranslationProvider';

/** Gives a class component the translation function, which other components take by themselves. */
export function withTranslation<Props extends object>(
  Translated: ComponentType<Props & { t: Translate }>,
) {
  return function WithTranslation(props: Props) {
    const { t } = useTranslationContext();
    return <Translated {...props} t={t} />;
  };
}

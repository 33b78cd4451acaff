/*
 * Shows form inputs, question fields and empty lists in several states, grouped into three
 * sections. Text inputs go through Field, which holds what is typed so that they can be edited
 * here. The questions and selections receive handlers that do nothing, so this code stores no
 * answer from them.
 */
import { type ComponentProps, useState } from 'react';
import { EmptyComponent } from '../../core/ui/EmptyComponent';
import { InputForm } from '../../core/ui/forms/InputForm';
import { QuestionInput } from '../../core/ui/forms/QuestionInput';
import { SelectForm } from '../../core/ui/forms/SelectForm';
import { Section } from './Section';
import { nothing } from './samples';

/**
 * The value given by the caller is only the starting text. useState reads it on the first render,
 * so a later change of the prop has no effect.
 */
function Field({ value: first = '', ...props }: ComponentProps<typeof InputForm>) {
  const [value, setValue] = useState(first);
  // The own value and onChange come after the spread and therefore win over a handler passed by
  // the caller.
  return <InputForm {...props} value={value} onChange={setValue} />;
}

/**
 * Carries both a type and a message, while the password field below passes an error with a message
 * alone.
 */
const mandatory = { type: 'required', message: 'mandatory-field' };

export function FormPieces() {
  // The fragment adds no view of its own, so each section is a direct child of the scroll content
  // in Gallery and receives its gap.
  return (
    <>
      <Section title="Formularfelder">
        <Field label="Vorname" required placeholder="Ihr Vorname" />
        <Field
          label="Eine Beschriftung, die viel zu lang für eine einzige Zeile ist"
          value="Friederike"
          help="Ihr Name wird allen Mitgliedern Ihrer Organisationen angezeigt."
        />
        <Field placeholder="E-Mail-Adresse" keyboardType="email-address" error={mandatory} />
        <Field placeholder="Passwort" isPassword value="ein sehr langes geheimes Passwort 2025" />
        <Field
          placeholder="Passwort"
          isPassword
          error={{ message: 'error-bad-password' }}
          errorDescription={false}
        />
        <Field label="Vorstellung" numberOfLines={5} value="Guten Tag," isLoading />
      </Section>
      <Section title="Fragen">
        <QuestionInput
          label="Wie sind Sie auf uns gekommen?"
          description="Ein Satz genügt."
          required
          placeholder="Ihre Antwort"
          onChange={nothing}
        />
        <SelectForm label="Organisation" required onPress={nothing} />
        <SelectForm
          onPress={nothing}
          label="Grund"
          description="Warum möchten Sie gehen?"
          value="Ich nutze die Plattform nicht mehr und habe eine andere gefunden"
        />
      </Section>
      <Section title="Leere Listen">
        <EmptyComponent failure={{ name: 'NetworkError' }} onRetry={() => undefined} />
        <EmptyComponent icon="folder-open" message="Dieser Ordner ist leer" />
        <EmptyComponent isLoading isDisplaying message="Einen Augenblick …" loaderSize="small" />
      </Section>
    </>
  );
}

/*
 * Asks a yes-or-no question in a dialog. The route component only spreads its parameters into
 * `Question`, which can also be rendered directly, then with `isAcceptFirst`. Both buttons close
 * the route, but just the accepting one brings a callback, so a refusal isn't reported to the
 * caller.
 */
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { DoubleButton } from '../buttons/DoubleButton';
import { Size, Spacer } from '../layout/Spacer';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { DialogCard, DialogText, DialogTitle } from './DialogCard';
import { Modal } from './Modal';

export type ValidationModalRouteParams = {
  title: string;
  description: string;
  textAccept?: string;
  textDecline?: string;
  /** Of the accept label; the brand's without. */
  color?: string;
  /**
   * Handed to `close` rather than called by the button, so `close` decides when it runs.
   */
  onAccept: () => void;
};

export function ValidationModal({ route }: ScreenProps<ValidationModalRouteParams>) {
  return <Question {...route.params} />;
}

/** A question with a yes and a no. Either closes the route that it stands in. */
export function Question(props: ValidationModalRouteParams & { isAcceptFirst?: boolean }) {
  const { t } = useTranslationContext();
  const { close } = useClosing();
  // The labels fall back to the translated yes and no only when they are undefined or null; an
  // empty text would be kept.
  const { title, description, textAccept, textDecline, color, onAccept } = props;
  return (
    <Modal>
      <DialogCard
        footer={
          <DoubleButton
            textDecline={textDecline ?? t('no')}
            textAccept={textAccept ?? t('yes')}
            color={color}
            isAcceptFirst={props.isAcceptFirst}
            decline={() => close()}
            accept={() => close(onAccept)}
          />
        }
      >
        <DialogTitle>{title}</DialogTitle>
        <Spacer size={Size.XXL} />
        <DialogText>{description}</DialogText>
      </DialogCard>
    </Modal>
  );
}

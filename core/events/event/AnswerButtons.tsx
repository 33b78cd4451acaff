import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { EventEntity } from '../../tables/events';
import { SPACING_XXS } from '../../theme/theme';
import { DoubleButton } from '../../ui/buttons/DoubleButton';
import { readEvent, useIsOver } from './eventRules';

type Props = { event: EventEntity; color: string; onAccept: () => void; onDecline: () => void };

/** The answers that the user can still give. */
export function AnswerButtons({ event, color, onAccept, onDecline }: Props) {
  const { t } = useTranslationContext();
  const { canAnswer, myChoice, hasPlaces } = readEvent(event, useIsOver(event));
  if (!canAnswer) return null;
  const isLoading = event.state?.isLoading ?? false;
  const cancel = hasPlaces ? 'event-cancel-booking' : 'event-cancel-participation';
  return (
    <DoubleButton
      color={color}
      // One spinner takes the place of both halves.
      myChoice={isLoading ? 'accept' : myChoice}
      isLoading={isLoading}
      textAccept={t(hasPlaces ? 'event-book' : 'event-participate')}
      textDecline={t(myChoice ? cancel : 'invitations-decline')}
      accept={() => onAccept()}
      decline={() => onDecline()}
      containerStyle={styles.bar}
    />
  );
}

const styles = StyleSheet.create({ bar: { marginTop: SPACING_XXS } });

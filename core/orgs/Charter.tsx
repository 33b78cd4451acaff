/*
 * Shows a charter in a modal, where the user ticks two boxes to accept it or puts it off. Opening
 * it resets the stored charter and loads the one the route names; the text and the waiting states
 * come from the store, while ticks and scroll measurements are local. EmptyComponent with a retry
 * takes the place of a text that isn't there. Postponing resets the store and closes at once,
 * whereas accepting closes when acceptCharter calls back.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { useIsPressed } from '../store/press';
import { useLoad } from '../store/useLoad';
import { Markdown } from '../text/Markdown';
import {
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
  shadow,
} from '../theme/theme';
import { controlLabel } from '../ui/buttons/controlLabel';
import { Touchable } from '../ui/buttons/Touchable';
import { Modal } from '../ui/dialogs/Modal';
import { EmptyComponent } from '../ui/EmptyComponent';
import { Checkbox } from '../ui/forms/Checkbox';
import { KvIcon } from '../ui/KvIcon';
import { KvText } from '../ui/KvText';
import { Separator } from '../ui/layout/Separator';
import { type ScreenProps, useClosing } from '../ui/routes/useClosing';
import { usePlace } from '../ui/routes/usePlace';
import {
  acceptCharter,
  accepting,
  CHARTER,
  getOrgCharter,
  getSphereCharter,
  resetCharter,
} from './charters';

/**
 * The two callbacks are handed to close, one for each way of answering. Leaving through comeBack
 * runs neither of them.
 */
export type CharterModalRouteParams = {
  /** Of the notice that asks for it. */
  charteId: number | string;
  /** Of the sphere or organization. */
  id: number | string;
  /**
   * The value 'sphere' selects the sphere request and title; anything else is treated as an
   * organization.
   */
  type: string;
  /**
   * Falls back to the configured primary colour.
   */
  color?: string;
  afterAccept?: () => void;
  afterLater?: () => void;
};

/** This close to its end, the text needs no button that leads there. */
const NEAR_END = 170;

/** The charter of a sphere or an organization, which stands before its door. */
export function Charter({ route }: ScreenProps<CharterModalRouteParams>) {
  const { charteId, id, type, afterAccept, afterLater } = route.params;
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const { height: windowHeight } = useWindowDimensions();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const markPlace = usePlace();
  const charter = useAppSelector(({ charters }) => charters.charter);
  const { isWaiting } = useLoad(CHARTER);
  const isAccepting = useIsPressed(accepting(charteId));
  // Either wait disables both checkboxes and replaces the two choices with an indicator, so an
  // acceptance can't be pressed a second time while it runs.
  const isLoading = isWaiting || isAccepting;
  const scroll = useRef<ScrollViewInstance>(null);
  const [isRead, setIsRead] = useState(false);
  const [isAgreed, setIsAgreed] = useState(false);
  // Kept in a ref because scroll events arrive often and the raw numbers aren't drawn. Only the
  // boolean derived from them is state.
  const extent = useRef({ content: 0, visible: 0, offset: 0 });
  const [isEndFar, setIsEndFar] = useState(false);
  const color = route.params.color ?? config.color.primary;
  const isSphere = type === 'sphere';

  // Also serves as the retry of EmptyComponent. It keeps its identity until the id or the kind
  // changes, and the effect below loads anew when it does.
  const load = useCallback(() => {
    // Another charter's text must not be accepted in place of this one.
    dispatch(resetCharter());
    dispatch(isSphere ? getSphereCharter(id) : getOrgCharter(id));
  }, [dispatch, id, isSphere]);
  useEffect(load, [load]);

  // A charter answered over this one has taken the text along: the screen beneath asks anew, if it must.
  const hasBeenLeft = useRef(false);
  // An effect event sees the latest charter without being a dependency of the focus callback. If
  // charter were a dependency, each new text would run the cleanup and set hasBeenLeft although
  // the screen had never lost focus.
  const comeBack = useEffectEvent(() => {
    if (hasBeenLeft.current && charter === '') close();
  });
  useFocusEffect(
    useCallback(() => {
      // On the first focus hasBeenLeft is still false, so a charter that is merely loading doesn't
      // close the modal. After a blur and a return, a missing text does.
      comeBack();
      return () => {
        hasBeenLeft.current = true;
      };
    }, []),
  );

  // Serves the back action of the modal as well as both "later" choices, so each of these ways out
  // resets the store and passes on afterLater.
  const later = () => {
    dispatch(resetCharter());
    close(afterLater);
  };
  // The place is marked before the request and checked when it succeeds. The modal is closed in
  // either case, but afterAccept is dropped if the user has moved elsewhere in between.
  const validate = () => {
    const isHere = markPlace();
    dispatch(acceptCharter(charteId, () => close(isHere() ? afterAccept : undefined)));
  };

  // Content size, layout and scrolling report separately and in no fixed order, so each one merges
  // its own number and the result is worked out again from all three. With content 1000 and
  // visible 500, the button shows at offset 0, since 330 > 0, and disappears from offset 330 on.
  const measure = (changes: Partial<typeof extent.current>) => {
    extent.current = { ...extent.current, ...changes };
    const { content, visible, offset } = extent.current;
    setIsEndFar(content - visible - NEAR_END > offset);
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    measure({ offset: nativeEvent.contentOffset.y });

  // Both boxes must be ticked at the same time; unticking one turns the choice grey and disables
  // it again.
  const canValidate = isRead && isAgreed;
  const tick = { color, disabled: isLoading };
  return (
    <Modal onBack={later}>
      <View style={[styles.card, { maxHeight: 0.9 * windowHeight }]}>
        <KvText role="heading" style={[styles.title, { color }]}>
          {t(isSphere ? 'sphere-internal-charter' : 'org-internal-charter')}
        </KvText>
        <ScrollView
          ref={scroll}
          bounces={false}
          scrollEventThrottle={14}
          onContentSizeChange={(_width, content) => measure({ content })}
          onLayout={({ nativeEvent }) => measure({ visible: nativeEvent.layout.height })}
          onScroll={onScroll}
          style={styles.scroll}
        >
          {charter === '' ? (
            <EmptyComponent
              load={CHARTER}
              isLoading={isAccepting}
              onRetry={load}
              message={t('error-message-default')}
            />
          ) : (
            <View style={styles.text}>
              <Markdown string={charter} color={color} />
            </View>
          )}
          {charter !== '' && (
            <View style={styles.answer}>
              <Checkbox {...tick} label={t('charter-read-accept')} onPress={setIsRead} />
              <Checkbox {...tick} label={t('charter-agree-respect')} onPress={setIsAgreed} />
              <View style={styles.bar}>
                {isLoading ? (
                  <ActivityIndicator color={color} style={styles.choice} />
                ) : (
                  <>
                    <Choice label={t('later')} onPress={later} />
                    <Separator orientation="vertical" color={COLOR_GREY_MEDIUM} size={1} />
                    <Choice
                      label={t('validate')}
                      color={canValidate ? color : COLOR_GREY_MEDIUM}
                      disabled={!canValidate}
                      onPress={validate}
                    />
                  </>
                )}
              </View>
            </View>
          )}
          {charter === '' && !isLoading && (
            <View style={[styles.answer, styles.bar]}>
              <Choice label={t('later')} onPress={later} />
            </View>
          )}
        </ScrollView>
        {isEndFar && (
          <Touchable
            aria-label={controlLabel(t, 'chevron-down')}
            onPress={() => scroll.current?.scrollToEnd()}
            style={[styles.toEnd, { borderColor: color }]}
          >
            <KvIcon name="chevron-down" size={16} color={color} />
          </Touchable>
        )}
      </View>
    </Modal>
  );
}

type ChoiceProps = { label: string; color?: string; disabled?: boolean; onPress: () => void };

/**
 * Takes an equal share of the bar through flex, so a lone choice fills it. The colour affects the
 * label only, and a caller that disables it passes the grey itself.
 */
function Choice({ label, color = COLOR_GREY_NIGHT, disabled, onPress }: ChoiceProps) {
  return (
    <Touchable disabled={disabled} onPress={onPress} style={styles.choice}>
      <KvText style={{ color }}>{label}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '90%',
    borderRadius: SPACING_S,
    overflow: 'hidden',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  title: { padding: SPACING_M, fontSize: 18, textAlign: 'center' },
  scroll: { flexGrow: 0 },
  text: { paddingHorizontal: SPACING_M, paddingBottom: SPACING_M },
  answer: { padding: SPACING_M, backgroundColor: COLOR_GREY_LIGHT },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    marginTop: SPACING_XS,
    borderRadius: 22,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  choice: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  toEnd: {
    position: 'absolute',
    right: SPACING_S,
    bottom: SPACING_S,
    width: 44,
    height: 44,
    borderWidth: 1,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_WHITE_DEFAULT,
    ...shadow(),
  },
});

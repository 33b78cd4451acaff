/*
 * Lays the questions of a survey out in a horizontal paging scroll view and keeps track of which
 * one is in view. Scrolling sets the page number, and turnTo moves the view by scrolling it, so a
 * swipe and a button end in the same state. The page in view and its direct neighbours get their
 * content, and the rest stay empty boxes of the same width.
 */
import { type ReactNode, useRef, useState } from 'react';
import {
  Pressable,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { outOfReach } from '../../device/views/keyboardFocus';
import type { SurveyQuestion } from '../../tables/questions';
import { COLOR_GREY_LIGHT, SPACING_M, SPACING_S } from '../../theme/theme';

type Props = {
  questions: SurveyQuestion[];
  renderPage: (
    question: SurveyQuestion,
    index: number,
    turnTo: (index: number) => void,
  ) => ReactNode;
};

/** Pages side by side, as high as the one in view. */
export function QuestionPager({ questions, renderPage }: Props) {
  const pager = useRef<ScrollViewInstance>(null);
  // A first guess until onLayout brings the measured width. It must not become 0, because onScroll
  // divides by it.
  const [width, setWidth] = useState(useWindowDimensions().width - 2 * SPACING_M);
  // The page nearest to the scroll offset: 600 on pages 375 wide gives round(1.6) = 2.
  const [turnedTo, setTurnedTo] = useState(0);
  // Holds when the list gets shorter: turned to 4 with two questions left gives 1, and an empty
  // list gives 0.
  const current = Math.max(0, Math.min(turnedTo, questions.length - 1));
  // Leaves turnedTo alone, since the scrolling it starts reports the new page through onScroll.
  const turnTo = (index: number) => pager.current?.scrollTo({ x: index * width });
  return (
    <ScrollView
      ref={pager}
      horizontal
      pagingEnabled
      bounces={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={50}
      onScroll={({ nativeEvent }) => setTurnedTo(Math.round(nativeEvent.contentOffset.x / width))}
      // A hidden screen has no width.
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || width)}
      style={styles.pager}
    >
      {questions.map((question, index) => (
        <View key={question.id} {...outOfReach(index !== current)} style={{ width }}>
          {Math.abs(index - current) <= 1 && (
            // Takes the presses that miss a control: they would open the post's thread.
            <Pressable accessible={false} tabIndex={-1} style={index !== current && styles.beside}>
              {renderPage(question, index, turnTo)}
            </Pressable>
          )}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  pager: {
    flexGrow: 0,
    borderBottomLeftRadius: SPACING_S,
    borderBottomRightRadius: SPACING_S,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  /** Out of the flow, so that it adds no height. */
  beside: { position: 'absolute', top: 0, left: 0, right: 0 },
});

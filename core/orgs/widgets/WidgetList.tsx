import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppDispatch } from '../../store/hooks';
import type { WidgetEntity } from '../../tables/widgets';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { useMount } from '../../ui/hooks/useMount';
import { PulledPage } from '../../ui/layout/PulledPage';
import { MOST_PLAYERS } from '../../ui/media/PlayerOnPress';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { resetWidgets, widgetsLoad } from './requests';
import { type WidgetOwner, WidgetType } from './types';
import { Widget } from './Widget';

type Props = {
  widgets: WidgetEntity[];
  owner: WidgetOwner;
  /** Memoised: a new one is something new to load. */
  onLoad: (isPull?: boolean) => unknown;
  /** Said when there is no widget. */
  emptyMessage?: string;
  /** Stands above the widgets. */
  children?: ReactNode;
};

/** The widgets of a portal or a sphere, from their first load until their screen closes. */
export function WidgetList({ widgets, owner, onLoad, emptyMessage, children }: Props) {
  const dispatch = useAppDispatch();
  useApiEffect(
    onLoad,
    { onFirstRender: true, onFocus: true, onActiveState: true },
    { component: 'WidgetList' },
  );
  useMount(() => () => {
    dispatch(resetWidgets(owner.place));
  });
  const started = widgets.filter(({ type }) => type === WidgetType.VIDEO).slice(0, MOST_PLAYERS);
  return (
    <PulledPage testID="widgets" color={owner.color} onPull={() => onLoad(true)}>
      {children}
      {widgets.map((widget) => (
        <RecordBoundary key={widget.id} record={widget}>
          <Widget
            {...owner}
            type={widget.type}
            data={widget.data}
            waitsForPress={!started.includes(widget)}
          />
        </RecordBoundary>
      ))}
      {widgets.length === 0 && (
        <EmptyComponent
          load={widgetsLoad(owner.place)}
          message={emptyMessage}
          icon={emptyMessage && 'widgets'}
          onRetry={onLoad}
        />
      )}
      <View style={styles.end} />
    </PulledPage>
  );
}

const styles = StyleSheet.create({ end: { height: 80 } });

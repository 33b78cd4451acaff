/*
 * Shows a list of actions in a bottom sheet, built wholly from the route's parameters. Each button
 * becomes a `TouchableItem` that receives the shared `dialog` as well as its own `onPress`, so
 * closing is left to the item. Dismissing the sheet itself closes the route without running an
 * action.
 */
import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import type { IconName } from '../KvIcon';
import { Separator } from '../layout/Separator';
import { Size, Spacer } from '../layout/Spacer';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { BottomSheets } from './BottomSheets';
import { TouchableItem } from './TouchableItem';

export type ActionMenuButton = {
  /** Already translated, and unique within the menu. */
  name: string;
  icon?: IconName;
  onPress: () => unknown;
  color?: string;
  /** Closes the menu once the action has finished. */
  isAsync?: boolean;
};

export type ActionMenuRouteParams = {
  buttonsData: ActionMenuButton[];
  /**
   * Called as a plain function during the menu's render, so any hook inside it would count as one
   * of `ActionMenu`'s own.
   */
  header?: () => ReactNode;
  withLine?: boolean;
  withCross?: boolean;
};

export function ActionMenu({ route }: ScreenProps<ActionMenuRouteParams>) {
  const dialog = useClosing();
  // The line is on by default here, unlike in `BottomSheets`. Without it iOS gets the larger
  // spacer below, as the sheet then leaves out `LINE_HEIGHT` from its padding.
  const { buttonsData, header, withLine = true, withCross = false } = route.params;
  return (
    <BottomSheets withLine={withLine} withCross={withCross} onClose={() => dialog.close()}>
      <View style={styles.content}>
        {header && (
          <>
            {header()}
            <Separator />
          </>
        )}
        <Spacer size={Size.L} />
        {buttonsData.map(({ name, icon, color, onPress, isAsync }) => (
          <TouchableItem
            key={name}
            name={name}
            icon={icon}
            color={color}
            isAsync={isAsync}
            dialog={dialog}
            onPress={onPress}
          />
        ))}
        {Platform.OS === 'ios' && <Spacer size={withLine ? Size.L : Size.XXL} />}
      </View>
    </BottomSheets>
  );
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 24 } });

import { RefreshControl as NativeRefreshControl, type RefreshControlProps } from 'react-native';

type Props = Pick<RefreshControlProps, 'refreshing' | 'onRefresh' | 'style' | 'children'> & {
  color: string;
};

/** Given to a list as its `refreshControl`, it lets people pull for news. */
export function RefreshControl({ color, ...props }: Props) {
  return <NativeRefreshControl {...props} tintColor={color} colors={[color]} />;
}

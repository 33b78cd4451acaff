import type { ReactNode } from 'react';
import { View } from 'react-native';
import { KvText } from '../../ui/KvText';
import { content } from '../../ui/styles/eventCard';

type Props = { title?: string; children?: ReactNode };

/** The grey body under a `Header`. */
export function BlockContent({ title, children }: Props) {
  return (
    <View style={content.container}>
      {!!title && <KvText style={content.title}>{title}</KvText>}
      {children}
    </View>
  );
}

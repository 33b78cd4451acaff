/*
 * Chooses the row for an entry of the box by its kind. Folders and links get the entry itself, a
 * document only the file made from it.
 */
import { memo } from 'react';
import type { BoxResourceEntity } from '../../tables/box';
import { fileOf, kindOf } from '../entries';
import type { OpenBox } from '../types';
import { BoxDocument } from './BoxDocument';
import { BoxLinkResource } from './BoxLinkResource';
import { Folder } from './Folder';

type Props = { item: BoxResourceEntity; box: OpenBox; color: string };

/**
 * The memo compares props by identity: a `box` object built anew by the parent would render each
 * row again.
 */
export const BoxItem = memo(function BoxItem({ item, box, color }: Props) {
  switch (kindOf(item)) {
    case 'folder':
      return <Folder folder={item} box={box} color={color} />;
    case 'link':
      return <BoxLinkResource link={item} box={box} color={color} />;
    case 'document':
      return <BoxDocument file={fileOf(item)} externalId={box.externalId} />;
  }
});

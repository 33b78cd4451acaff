import { RecyclerViewManager } from '@shopify/flash-list/dist/recyclerview/RecyclerViewManager';

const NOWHERE = { x: 0, y: 0, width: 0, height: 0 };

/** FlashList 2.3.3 throws when a phone tells a row's size after the list has become shorter. */
RecyclerViewManager.prototype.getLayout = function (index) {
  return this.tryGetLayout(index) ?? NOWHERE;
};

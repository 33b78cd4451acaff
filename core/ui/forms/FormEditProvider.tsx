import {
  createContext,
  type Dispatch,
  type ReactNode,
  type SetStateAction,
  useContext,
  useState,
} from 'react';

type SaveForm = () => unknown;

/** How a button or a header, which don't know the form on their screen, save it. */
export type FormEditContextValue = {
  /** The form holds changes that may be saved. */
  isFormDirty: boolean;
  setIsFormDirty: Dispatch<SetStateAction<boolean>>;
  /** Submits the form that was registered last. */
  saveForm: SaveForm | undefined;
  /** Takes a function that returns the form's submit; without one, no form is registered any more. */
  setSaveFormFunction: (producer?: (stored?: SaveForm) => SaveForm | undefined) => void;
  hasFormDataToSave: boolean;
  setHasFormDataToSave: Dispatch<SetStateAction<boolean>>;
};

export const FormEditContext = createContext<FormEditContextValue | undefined>(undefined);

export function FormEditProvider({ children }: { children: ReactNode }) {
  const [isFormDirty, setIsFormDirty] = useState(false);
  const [saveForm, setSaveFormFunction] = useState<SaveForm | undefined>();
  const [hasFormDataToSave, setHasFormDataToSave] = useState(false);
  return (
    <FormEditContext
      value={{
        isFormDirty,
        setIsFormDirty,
        saveForm,
        setSaveFormFunction,
        hasFormDataToSave,
        setHasFormDataToSave,
      }}
    >
      {children}
    </FormEditContext>
  );
}

export function useFormEdit(): FormEditContextValue {
  const value = useContext(FormEditContext);
  if (!value) throw new Error('useFormEdit must be used within a FormEditProvider');
  return value;
}

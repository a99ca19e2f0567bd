import { SalaryProjectSettings } from '../salary-project-settings';

/** Whether the bank takes files of this name as payrolls. */
export function isValidFileExtension(fileName: string): boolean {
  const extension = /\.([a-z\dа-яё]+)$/i.exec(fileName)?.[1].toLowerCase();
  return !!extension && SalaryProjectSettings.Instance.BasicOptions.ImportFileExtensions.includes(extension);
}

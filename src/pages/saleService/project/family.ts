import { installCalls } from '@/api/installService/project'
import { salesCalls } from '@/api/saleService/project'
import type { ProjectCalls } from '@/api/saleService/projectCalls'
import { RoleType } from '@/utils/enums/accountant/project'

export const isInstallation = (role?: string): boolean => role === RoleType.installService

/** Each page and tab keeps the calls of its own role: one of sales may lie below one of installation. */
export const callsOf = (role?: string): ProjectCalls => (isInstallation(role) ? installCalls : salesCalls)
